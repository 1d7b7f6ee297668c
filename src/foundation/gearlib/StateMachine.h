#pragma once
#include "engine/core/Callback.h"
#include "foundation/gearlib/ReuseList.h"

#include <algorithm>
#include <typeindex>

namespace GearLib {

template<class CONTEXT>
class IState {
public:
    virtual ~IState() = default;
    virtual void OnEnter() { }
    virtual void OnExit() { }
    virtual void OnDestroy() { }
    virtual void OnUpdate() { }
};

enum class StateChangeType {
    Default, // a change waits for the next update
    Immediately, // it happens inside the request
};

// States by their type. They, the machine and its context live as long as somebody refers to them, so a state may be
// left, or its machine destroyed, while it is being entered.
template<class CONTEXT>
class StateMachine {
public:
    using State = engine::Shared<IState<CONTEXT>>;

    explicit StateMachine(CONTEXT context) : context(std::move(context)) { }

    StateChangeType changeType = StateChangeType::Default;
    engine::Callback<void(StateMachine&)> stateChange;
    const CONTEXT context;
    const State& currentState() const { return current; }

    void AddState(State state)
    {
        const std::type_index type = typeid(*state);
        if (Find(type))
            throw std::runtime_error("状态已经存在");
        _states.emplace_back(type, std::move(state));
    }

    template<class S>
    void ChangeState()
    {
        const State state = Find(typeid(S));
        if (!state)
            throw std::runtime_error("Can't Find State " + engine::ClassMaker::FullName<S>());
        ChangeState(state);
    }
    // To the one that was added after the current one. The last one stays.
    void ChangeToNext()
    {
        const auto now = std::find_if(
            _states.begin(), _states.end(), [this](const auto& known) { return known.second == current; });
        if (now != _states.end() && std::next(now) != _states.end())
            ChangeState(std::next(now)->second);
    }

    void Update()
    {
        while (changeType == StateChangeType::Default && commandQueue.Count()) {
            const State state = commandQueue.Dequeue();
            if (state != current)
                ChangeTo(state);
        }
        if (const State state = current)
            state->OnUpdate();
    }

    void Destroy()
    {
        const auto all = std::exchange(_states, {});
        for (const auto& [type, state] : all)
            state->OnDestroy();
    }

private:
    void ChangeState(const State& state)
    {
        if (changeType == StateChangeType::Immediately)
            ChangeTo(state);
        else
            commandQueue.Enqueue(state);
    }

    State Find(std::type_index type) const
    {
        for (const auto& [known, state] : _states) {
            if (known == type)
                return state;
        }
        return nullptr;
    }

    void ChangeTo(const State state)
    {
        if (const State left = current)
            left->OnExit();
        current = state;
        state->OnEnter();
        stateChange(*this);
    }

    State current;
    Queue<State> commandQueue;
    std::vector<std::pair<std::type_index, State>> _states;
};

}
