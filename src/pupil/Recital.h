#pragma once
#include "foundation/events/KiteEventManager.h"
#include "pupil/Pupil.h"

namespace QuillbayTemplate {

// The pupil plays the lesson, and the terminal tells about it: what was asked, what the pupil answered, how many stars
// that earned, and where a picture of each screen is. Then the program ends.
class Recital : public Object {
public:
    Recital();

    Task<> Play();
    bool CameToItsEnd() const { return cameToItsEnd; }

private:
    Task<bool> TakeStep();
    Task<> PlayQuestion(Ptr<QSimpleBaseUI> question);
    Task<> LookAt(Ptr<QSimpleBaseUI> question, std::string name);
    Task<std::string> TakePicture(std::string name); // its file
    void OnOpened(EventParams screen);
    Task<> TellStars(int number);

    Own<Pupil> pupil = Make<Pupil>();
    int questions = 0, pages = 0;
    bool starsCame = false, cameToItsEnd = false;
};

}
