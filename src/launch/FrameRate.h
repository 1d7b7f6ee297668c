#pragma once

namespace QuillbayTemplate::Utils {

void SetTargetFrame(int frame); // pictures a second while nothing moves

}
