// Save files as text: in the words of content, and read as JSON.
#pragma once
#include <gtest/gtest.h>

#include "engine/describe/Reader.h"
#include "game/core/data/CDataHelper.h"
#include "game/core/data/SaveFiles.h"

inline void writeSave(const std::string& block, std::string_view content) {
    Problems problems;
    CDataHelper::DeviceFiles().save({{block, encodeRecord(readContent(content, block, problems))}});
    EXPECT_TRUE(problems.empty()) << problems[0].line();
}
inline std::string readSave(const std::string& block) {
    Value record;
    const auto bytes = Files(dataFolder() + "/CFramework").read(block);
    EXPECT_TRUE(bytes && decodeRecord(*bytes, record)) << block;
    return writeJson(record);
}
