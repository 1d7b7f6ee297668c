#include "lesson/ShrinkToFit.h"

namespace QuillbayTemplate {

FIELDS(ShrinkToFit, engine::Component, room)

}
