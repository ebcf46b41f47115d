// Small helpers for texts in UTF-8.
#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

std::vector<std::string_view> split(std::string_view text, char separator);
std::string_view trim(std::string_view text);
std::string lower(std::string_view text); // ASCII letters only
bool sameIgnoringCase(std::string_view a, std::string_view b);

// Takes the next code point off the text; damaged bytes give U+FFFD.
char32_t takeCodePoint(std::string_view& text);
void appendCodePoint(std::string& text, char32_t code);

// 64 bits that tell texts apart; the same on every machine and in every run.
uint64_t hashOf(std::string_view text);

// The word most like `word`: empty when none is near.
std::string nearestWord(std::string_view word, std::span<const std::string> words);
// "; did you mean 'x'?", to go behind a complaint: empty when none is near.
std::string didYouMean(std::string_view word, std::span<const std::string> words);
