/*
 * Checks the order in which a state machine calls its states, both when changes wait for Update
 * and when they happen at once. The states write marks into a shared string: + for enter, - for
 * exit, * for update and ~ for destroy. Calls returns the string and empties it.
 */
#include "Harness.h"

#include "foundation/gearlib/StateMachine.h"

namespace GearLib {
namespace {

std::string calls;
using Machine = StateMachine<int>;

template<char name>
struct Named : IState<int> {
    explicit Named(Machine* machine = nullptr) : machine(machine) { }
    void OnEnter() override;
    void OnExit() override { calls += std::string("-") + name + " "; }
    void OnUpdate() override { calls += std::string("*") + name + " "; }
    void OnDestroy() override { calls += std::string("~") + name + " "; }
    Machine* machine;
};
using A = Named<'A'>;
using B = Named<'B'>;

template<char name>
void Named<name>::OnEnter()
{
    calls += std::string("+") + name + " ";
    if (machine && name == 'A')
        machine->ChangeState<B>();
    // This second mark shows when OnEnter ends, so a change made from within it appears between
    // the two marks.
    calls += name;
    calls += " ";
}

std::string Calls() { return std::exchange(calls, {}); }

TEST(StateMachineTest, ChangesWaitForTheUpdateOrHappenAtOnce)
{
    Machine machine(0);
    machine.AddState(std::make_shared<A>());
    machine.AddState(std::make_shared<B>());
    EXPECT_THROW(machine.AddState(std::make_shared<A>()), std::runtime_error);
    machine.ChangeState<A>();
    machine.ChangeState<B>();
    EXPECT_EQ(Calls(), "");
    machine.Update();
    // Both waiting changes are carried out in order, so A is fully entered and left although B was
    // asked for before the update.
    EXPECT_EQ(Calls(), "+A A -A +B B *B ");
    // A waiting change to the current state does nothing, whereas an immediate one below leaves
    // and enters it again.
    machine.ChangeState<B>();
    machine.Update();
    EXPECT_EQ(Calls(), "*B ");
    machine.changeType = StateChangeType::Immediately;
    machine.ChangeState<B>();
    EXPECT_EQ(Calls(), "-B +B B ");
    machine.Destroy();
    EXPECT_EQ(Calls(), "~A ~B ");
    EXPECT_THROW(machine.ChangeState<A>(), std::runtime_error);
}

TEST(StateMachineTest, AStateMayAskForTheNextWhileItIsEntered)
{
    Machine machine(0);
    machine.changeType = StateChangeType::Immediately;
    machine.AddState(std::make_shared<A>(&machine));
    machine.AddState(std::make_shared<B>());
    machine.ChangeState<A>();
    // A is left and B entered before A's own OnEnter has returned, so the last mark is A's
    // although B is current.
    EXPECT_EQ(Calls(), "+A -A +B B A ");
}

}
}
