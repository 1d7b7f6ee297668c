#pragma once
#include "engine/core/Fields.h"

// The host app that the module runs in. Commands and answers are JSON; a host that does not answer leaves everything at
// what it would be without one.
namespace QuillbayTemplate {

using namespace engine;

struct Command : Record {
    HAS_FIELDS
    std::optional<std::string> clsName; // the class of the host that takes it
    std::string funName;
    bool callback = false;
    std::optional<List<JsonText>> args;
    std::optional<std::string> callbackId;

    static Command CreateCommand(std::optional<std::string> cls, std::string fun, const List<std::string>& args);
};

struct ResultNative : Record {
    HAS_FIELDS
    static constexpr int RESULT_SUCCESS = 0, RESULT_EXCEPTION = -1;
    int code = RESULT_SUCCESS;
    std::string message;
    JsonText result;
};

namespace NativeBridge {

void Init(); // from now on, the host may call back
Shared<ResultNative> CallStaticNative(const Command& command); // null without an answer that can be read
Shared<ResultNative> CallNative(const Command& command);

// A command of the host: its speech service speaks. It tells of errors by message only.
void Receive(const std::string& command, bool byMessage);

}

// The host's plain services.
namespace NativeLinker {

bool OpenMicPermission(); // may we record?
int64_t GetFreeDiskSpace(); // in MiB; -1 is unknown
void NoticeAppUnloadOrvix(); // the module has released itself
void HideLaunchSplash();

}

}
