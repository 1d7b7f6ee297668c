/*
 * Registers the fields of the event records and unpacks live messages. GetContent parses the text
 * and hands back the record's name together with its JSON, or nothing when any step fails.
 */
#include "screens/stack/EventParams.h"

#include "data/DataSimple.h"
#include "engine/core/Json.h"

namespace QuillbayTemplate {

FIELDS(StrEventParams, BaseEventParams, Data)
FIELDS(TemplateMirror, Record, QId, OrderIndex, Mirror, UId)
FIELDS(ClassInEvent, StrEventParams, TemplateMirror, TopicState, IsRecord, qId, qName, IsSync)
FIELDS(StartEventParams, BaseEventParams, Name, seed)
FIELDS(SoundBtnEventParams, BaseEventParams, Name)
FIELDS(ClickOptionEventParams, BaseEventParams, Name, ClickOptionData, OptionType)

std::optional<ClassInEvent::Content> ClassInEvent::GetContent() const
{
    if (Data.empty())
        return {};
    std::optional<Json> content = ParseJson(Data, "a live message");
    if (content && content->is_string()) // some sides quote it twice
        content = ParseJson(content->get<std::string>(), "a live message");
    if (!content || !content->is_object() || !FindMember(*content, "Name"))
        return {};
    // Written out anew from the parsed object, so a message that was quoted twice comes out as the
    // plain object.
    return Content { TextOf(*content, "Name"), content->dump() };
}

}
