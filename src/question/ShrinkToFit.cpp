#include "question/ShrinkToFit.h"

namespace QuillbayTemplate {

FIELDS(ShrinkToFit, engine::Component, room)

}
