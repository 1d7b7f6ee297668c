/*
 * Calling apply_patch puts a subclass in the place of TestHotFix, whose Add then returns a + b.
 */
#include "startup/TestHotFix.h"

namespace QuillbayTemplate {

class BetterHotFix : public TestHotFix {
    HAS_FIELDS
public:
    int Add(int a, int b) const override { return a + b; }
};
FIELDS(BetterHotFix, TestHotFix)

extern "C" void apply_patch() { Class::Replace("QuillbayTemplate.TestHotFix", BetterHotFix::ThisClass()); }

}
