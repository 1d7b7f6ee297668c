#pragma once
#include "launch/ClassLiveMessage.h"

namespace QuillbayTemplate {

// What somebody in a live class did, in order.
struct OperationMirror : Record {
    HAS_FIELDS
    List<std::string> operations;
    ClassInfo classInfo;
    std::string MirrorCheck;
    int QId = 0;
    int OperationState = 0;
    int CurGameTimes = 0;

    OperationMirror() = default;
    OperationMirror(std::string operation, ClassInfo classInfo)
        : operations { std::move(operation) }, classInfo(std::move(classInfo))
    {
    }
    void AddOperation(std::string operation) { operations.push_back(std::move(operation)); }
};

}
