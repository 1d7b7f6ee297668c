#pragma once
#include "engine/core/Task.h"

namespace QuillbayTemplate {

using namespace engine;

// Nothing in the player uses it: a patch that replaces it shows that patches work.
class TestHotFix : public Object {
    HAS_FIELDS
public:
    std::string iFixName;

    virtual int Add(int a, int b) const { return a * b; }
    virtual Task<> AsyncTest1();
    virtual Task<std::string> AsyncTestV();
};

}
