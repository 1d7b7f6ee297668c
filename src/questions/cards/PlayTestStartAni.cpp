/*
 * When A, S or D is released, plays appear_1, appear_2 or appear_3 to its end and then starts the
 * disappear animation of that number.
 */
#include "questions/cards/PlayTestStartAni.h"

#include "engine/ui/Keys.h"

namespace QuillbayTemplate {

FIELDS(PlayTestStartAni, Component, SpineCtrl)

Task<> PlayTestStartAni::Check()
{
    int way = 0;
    for (const char key : { 'A', 'S', 'D' }) {
        ++way;
        if (!Keys::WentUp(key))
            continue;
        co_await SpineCtrl->PlayOneAni(Format("appear_{0}", way), false);
        SpineCtrl->PlayOneAni(Format("disappear_{0}", way), false);
    }
}

}
