#include "Harness.h"

namespace engine {
namespace {

struct TemplatesTest : PlayerTest { };

TEST_F(TemplatesTest, SizeIsNoWeapon)
{
    std::string deep;
    for (int i = 0; i < 50'000; ++i)
        deep += "<Node>";
    for (int i = 0; i < 50'000; ++i)
        deep += "</Node>";
    EXPECT_FALSE(Show(deep));
    EXPECT_TRUE(Logged("test.xml:1: more than 100 levels"));

    // Each twice as large as the one before.
    WriteFile("UI/0.xml", "<Node/>");
    for (int i = 1; i <= 20; ++i)
        WriteFile(Format("UI/{0}.xml", i), Format(R"(<Node><Node use="UI/{0}"/><Node use="UI/{0}"/></Node>)", i - 1));
    EXPECT_TRUE(Show(R"(<Node use="UI/12"/>)"));
    EXPECT_TRUE(Show(R"(<Node use="UI/20"/>)"));
    EXPECT_TRUE(Logged("UI/13.xml:1: more than 10000 nodes"));
    while (Logged("UI/13")) { } // the one that needs it says so, too
}

}
}
