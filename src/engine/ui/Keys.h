#pragma once

// The keyboard. As with the pointer, a press is kept for the frame that reads it.
namespace engine::Keys {

void Press(char key); // 'A'; or one of the names below
void Release(char key);
constexpr char Left = '<', Right = '>';

bool WentDown(char key); // in this frame
bool IsDown(char key);
bool WentUp(char key);
void Reset();

}
