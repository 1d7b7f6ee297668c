#pragma once
#include "engine/core/Bytes.h"

// Code that is newer than the program. It is a shared library, built against the program's headers and, like the
// program, with -fno-c++-static-destructors; its one entry:
//
//     extern "C" void apply_patch() { engine::Class::Replace("QuillbayTemplate.SinglePictureUI", Better::ThisClass());
//     }
namespace engine::Patch {

// A patch runs with all rights of the program: the caller has made sure whose it is. False, after a log line, when the
// library is none or fails. It stays in memory, and applying it again only runs its entry again.
bool Apply(ByteView library);

// The classes that it has replaced are back.
void Revert();

}
