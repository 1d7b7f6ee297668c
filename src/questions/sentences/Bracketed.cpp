#include "questions/sentences/Bracketed.h"

#include "engine/core/Text.h"

namespace QuillbayTemplate {

Bracketed::Bracketed(std::string_view text)
{
    for (size_t end; (end = text.find(']')) != text.npos;) {
        const size_t start = text.rfind('[', end);
        if (start == text.npos)
            break;
        texts.push_back(engine::Replace(text.substr(0, start), "[", ""));
        words.emplace_back(text.substr(start + 1, end - start - 1));
        text.remove_prefix(end + 1);
    }
    texts.push_back(engine::Replace(text, "[", ""));
}

}
