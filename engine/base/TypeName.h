// The full name of a type as its source says it, "Game::DataCurrency".
#pragma once
#include <string_view>

template<class T> constexpr std::string_view typeName() {
    std::string_view text = __PRETTY_FUNCTION__; // "... typeName() [T = Game::DataCurrency]"
    size_t begin = text.find("T = ") + 4;
    return text.substr(begin, text.rfind(']') - begin);
}
