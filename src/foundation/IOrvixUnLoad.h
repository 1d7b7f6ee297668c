#pragma once

namespace QuillbayTemplate {

// Releases itself when the module is unloaded.
class IOrvixUnLoad {
public:
    virtual void OrvixUnload() = 0;

protected:
    ~IOrvixUnLoad() = default;
};

}
