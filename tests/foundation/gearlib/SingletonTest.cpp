#include "Harness.h"

#include "foundation/gearlib/Singleton.h"

namespace GearLib {
namespace {

struct Clerk : Singleton<Clerk> {
    int letters = 0;
};

using SingletonTest = engine::PlayerTest;

TEST_F(SingletonTest, LivesFromFirstUseToItsDisposal)
{
    Clerk& first = Clerk::instance();
    first.letters = 3;
    EXPECT_EQ(&Clerk::instance(), &first);
    EXPECT_THROW(Clerk(), std::runtime_error);
    first.Dispose();
    first.letters = 4; // the code of a disposed one may go on
    EXPECT_FALSE(Clerk::HasInstance());
    EXPECT_EQ(Clerk::instance().letters, 0);
    first.Dispose(); // leaves the new one alone
    EXPECT_TRUE(Clerk::HasInstance());
}

}
}
