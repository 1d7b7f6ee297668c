#pragma once
#include "engine/scene/Component.h"
#include "launch/AppParams.h"

namespace QuillbayTemplate {

// Takes the messages of the host app. Its node survives changes of the scene.
class AppResponse : public Component {
    HAS_FIELDS
public:
    void RecesiveAppMsg(const std::string& message); // the launch parameters
    void ReceiveNativeAppMsg(const std::string& message); // a command

    void WhenCreated() override;

private:
    AppParams launched; // as the host gave it: the server may know the lesson by another number
};

// Takes the launch record of a browser page.
class PlayerInfoResponse : public Component {
    HAS_FIELDS
public:
    void GetPlayerInfo(const std::string& response);
};

}
