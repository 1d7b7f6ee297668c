#include "questions/tiles/ObjectPool.h"

#include "engine/motion/Tween.h"

namespace QuillbayTemplate {

FIELDS(ObjectPool, Component, ItemObj)

void ObjectPool::SetPoolObject(Ptr<Node> object)
{
    object->SetShown(false);
    pool[object->Name()].push_back(object);
}

Ptr<Node> ObjectPool::GetPoolObject(const std::string& objName, Ptr<Node> parent)
{
    List<Ptr<Node>>& kept = pool[objName];
    std::erase_if(kept, [](const Ptr<Node>& object) { return !object; });
    Ptr<Node> object;
    if (kept.empty()) {
        object = ItemObj->Clone(parent.Get());
        object->SetName(objName);
    } else {
        object = kept.front();
        kept.erase(kept.begin());
        object->SetParent(parent.Get());
    }
    object->SetShown(true);
    ScaleTo(object, 1, 0.1s);
    return object;
}

}
