// How much a word in a header builds anew. Read from the sources' own lines, as ./bench stands in the project's folder.
#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <set>

#include "tests/bench/Bench.h"

namespace {
class Includes {
public:
    // All that a file brings in, itself included.
    const std::set<std::string>& behind(const std::string& file) {
        auto [known, isNew] = reach.try_emplace(file);
        if (!isNew) return known->second;
        std::set<std::string> all{file};
        std::ifstream text(file);
        constexpr std::string_view start = "#include \"";
        for (std::string line; std::getline(text, line);)
            if (line.starts_with(start))
                all.merge(std::set(behind(line.substr(start.size(), line.rfind('"') - start.size()))));
        return reach[file] = std::move(all);
    }

private:
    std::map<std::string, std::set<std::string>> reach;
};

const FigureMaker widest([] {
    Includes includes;
    std::map<std::string, int> objects;
    for (const char* folder : {"engine", "game", "tests"}) {
        if (!std::filesystem::exists(folder)) return;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
            if (entry.path().extension() == ".cpp")
                for (const std::string& file : includes.behind(entry.path().string())) objects[file]++;
    }
    for (const std::string& file : includes.behind("cmake/scene.h")) objects.erase(file); // precompiled
    auto most = std::ranges::max_element(objects, {}, [](const auto& entry) { return entry.second; });
    Figure("header that builds most: " + most->first, 250, "objects", false, [count = most->second] { return count; });
});
} // namespace
