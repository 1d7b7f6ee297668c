#include "app/NativeBridge.h"

#include "engine/host/Host.h"
#include "foundation/gearlib/Singleton.h"
#include "launch/QuillDebug.h"
#include "server/DiskSpace.h"
#include "speech/XsVoice.h"

namespace QuillbayTemplate {

FIELDS(Command, Record, clsName, funName, callback, args, callbackId)
FIELDS(ResultNative, Record, code, message, result)

Command Command::CreateCommand(std::optional<std::string> cls, std::string fun, const List<std::string>& args)
{
    Command command;
    command.clsName = std::move(cls);
    command.funName = std::move(fun);
    command.args.emplace();
    for (const std::string& arg : args)
        command.args->push_back({ ToJson(arg) });
    return command;
}

// ---- Commands

static constexpr const char* bridge = "com.orvixbridge.OrvixBridge";

// What the host calls back. Its calls reach us on the main thread, whichever it used.
class OrvixAndroidCall : public GearLib::Singleton<OrvixAndroidCall> {
    HAS_FIELDS
public:
    static constexpr const char* name = "com.orvixbridge.OrvixCall";
    void CallOrvix(const std::string& args) { NativeBridge::Receive(args, false); }
};
FIELDS(OrvixAndroidCall, Object, &OrvixAndroidCall::CallOrvix)

namespace NativeBridge {

void Init()
{
    Host::Offer(OrvixAndroidCall::name, &OrvixAndroidCall::instance());
    Host::Call(bridge, "setOrvixCall", OrvixAndroidCall::name);
}

// The command itself is never logged: it may hold keys and recordings.
static Shared<ResultNative> Ask(const char* operation, const char* logged, const Command& command)
{
    const std::string answer = Host::Call(bridge, operation, ToJson(command));
    QuillDebug::Log(std::string(logged) + " result: " + answer);
    const auto result = std::make_shared<ResultNative>();
    return !answer.empty() && FromJson(*result, answer, "the host's answer") ? result : nullptr;
}

Shared<ResultNative> CallStaticNative(const Command& command)
{
    return Ask("callStaticNative", "CallStaticNative", command);
}
Shared<ResultNative> CallNative(const Command& command) { return Ask("callNative", "CallNative", command); }

void Receive(const std::string& text, bool byMessage)
{
    QuillDebug::Log("OrvixCall CallOrvix: " + text);
    Command command;
    if (!FromJson(command, text, "the host's command"))
        return;
    const bool hasArgument = command.args && !command.args->empty();
    if (command.funName == "OnReady")
        XVoice::OffLineInstance().OnReady();
    else if (command.funName == "ParseResult" && hasArgument)
        XVoice::OffLineInstance().ParseResult((*command.args)[0].text);
    else if (command.funName == "ParseError" && hasArgument && byMessage)
        XVoice::OffLineInstance().ParseError((*command.args)[0].text);
}

}

static void TellSpeechTool(std::optional<std::string> cls, std::string fun, const List<std::string>& args)
{
    Command command = Command::CreateCommand(std::move(cls), std::move(fun), args);
    if (args.empty())
        command.args.reset();
    NativeBridge::CallStaticNative(command);
}
[[maybe_unused]] static const auto speechTool = XsVoice::Bridge = { &NativeBridge::Init, &TellSpeechTool };

// ---- Services

namespace NativeLinker {

static std::string Ask(const char* operation) { return Host::Call("currentActivity", operation); }

bool OpenMicPermission() { return !EqualIgnoringCase(Ask("HasRecordPermission"), "false"); }

int64_t GetFreeDiskSpace()
{
    int64_t space = -1;
    return ParseNumber(Ask("GetFreeDiskSpace"), space) ? space : -1;
}
[[maybe_unused]] static const auto disk = DiskSpace::GetFreeDiskSpace = &GetFreeDiskSpace;

void NoticeAppUnloadOrvix() { Ask("CallAndroidUnload"); }
void HideLaunchSplash() { Ask("onHideSplash"); }

}

}
