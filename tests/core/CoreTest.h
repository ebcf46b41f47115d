// A world of its own for each test, with an empty save folder.
#pragma once
#include <gtest/gtest.h>

class CoreTest : public testing::Test {
protected:
    CoreTest();
    void SetUp() override;
    void TearDown() override;
    std::string saves() const { return folder + "/CFramework/"; }

    const std::string folder;
};
