// What scenes will ask for, made while there is time, so that nobody waits for it behind a curtain. The lists lie in
// content/ahead, one for each scene, and one for what comes into the yard later; cmake/ahead.play writes them anew.
// What they lack is made when it is needed.
#pragma once
#include <string>

namespace Ahead {
enum When {
    Early,   // as soon as there is time
    OnTheWay // when its scene is about to be shown: for what takes much memory
};
// Each kind of thing says how one is made, and tells when one was.
class Kind {
public:
    Kind(const char* name, void (*make)(const std::string& what), When when = Early);
    void made(const std::string& what) const;

private:
    const char* name;
};

// Reads the lists; without this call nothing is made ahead.
void begin();
// Goes on for about so long, with a scene's list or with all in their order. False when nothing is left.
bool work(double seconds, std::string_view scene = {});

// What has been made from now on, as the list of that scene. What the first list has is there by then, and left out.
void startNotes();
std::string takeNotes(const std::string& scene);
} // namespace Ahead
