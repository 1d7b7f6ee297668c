#include "startup/TestHotFix.h"

#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

FIELDS(TestHotFix, Object, iFixName)

Task<> TestHotFix::AsyncTest1()
{
    QuillDebug::Log("HotFix:异步方法  1");
    co_await Delay(2s);
    QuillDebug::Log("HotFix:异步方法  2");
    co_await AsyncTestV();
    QuillDebug::Log("HotFix:异步方法  3");
}

Task<std::string> TestHotFix::AsyncTestV()
{
    co_await Delay(2s);
    co_return "带返回值异步";
}

}
