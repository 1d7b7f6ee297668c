#include "screens/stack/EventParams.h"

#include "data/DataSimple.h"

namespace QuillbayTemplate {

FIELDS(StrEventParams, BaseEventParams, Data)
FIELDS(TemplateMirror, Record, QId, OrderIndex, Mirror, UId)
FIELDS(ClassInEvent, StrEventParams, TemplateMirror, TopicState, IsRecord, qId, qName, IsSync)
FIELDS(StartEventParams, BaseEventParams, Name, seed)
FIELDS(SoundBtnEventParams, BaseEventParams, Name)
FIELDS(ClickOptionEventParams, BaseEventParams, Name, ClickOptionData, OptionType)

}
