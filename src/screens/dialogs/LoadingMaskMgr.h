#pragma once
#include "engine/core/Task.h"
#include "engine/scene/Node.h"

namespace QuillbayTemplate {

using namespace engine;

// Covers the screen while a spoken answer is judged.
class LoadingMaskMgr : public Component {
    HAS_FIELDS
public:
    Ptr<Node> Panel;

    static Ptr<LoadingMaskMgr> Instance() { return instance; }
    void ActiveLoadingMask(bool active) { Panel->SetShown(active); }
    void WhenCreated() override;

private:
    static inline Ptr<LoadingMaskMgr> instance;
};

namespace UIUtil {
Task<> CheckMaskIsClose(); // what covers the screens is gone, so the next one may come in
}

}
