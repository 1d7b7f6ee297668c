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
    Task<> PlayQuestion(Ptr<QSimpleBaseUI> question);
    Task<std::string> TakePicture(std::string name); // its file
    void CountStars(EventParams opened);

    Own<Pupil> pupil = Make<Pupil>();
    int questions = 0, pages = 0, stars = 0;
    bool cameToItsEnd = false;
};

}
