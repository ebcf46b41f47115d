// The game's content folder: everything that can be changed without compiling. An address is a path in it, like
// "templates/popups/settings"; it never leaves the folder.
#pragma once
#include "engine/describe/Reader.h"

namespace Content {
void setRoot(std::string folder); // the only one
// Looked into before the others; for the sample scenes of tests.
void addRoot(std::string folder);

bool validAddress(std::string_view address);
bool exists(std::string_view address);
// Where the file lies; empty when there is none.
std::string path(std::string_view address);
bool readBytes(std::string_view address, std::string& out);
// All addresses below a folder, in order; the disk is asked once.
const std::vector<std::string>& list(std::string_view folder);

// A content file as a tree, read once. Null when there is none; what is wrong with it was logged, or goes to the check.
const Value* read(const std::string& address);
void forgetAll(); // everything is read anew
// A file that isn't on the disk, for tests.
void provide(const std::string& address, std::string_view text);

// Where mistakes in content go: to the log, each once, or to the list of a check.
void complain(const Problem& problem);
// "; did you mean 'x'?" for an address that isn't there, or that its own file keeps it from loading.
std::string suggestion(std::string_view address);

// Each kind of content says how a file of its folder is checked.
struct Checker {
    Checker(std::string folder, void (*check)(const std::string& address));
};
// Loads everything there is and tells what is wrong.
std::vector<std::string> check(int* files = nullptr);
bool checking();
} // namespace Content
