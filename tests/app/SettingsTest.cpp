#include "Settings.h"

#include "engine/Files.h"
#include "tests/support/StageTest.h"

using SettingsTest = StageTest;

TEST_F(SettingsTest, FileChangesOnlyTheNamedFieldsAndAWrongLineFails) {
    Settings settings = Settings::defaults();
    Files::write("good", "# local\n\n configUrl = http://127.0.0.1:1/?a=b \r\nserverName=\n");
    ASSERT_TRUE(settings.load(_sandbox.folder() + "good"));
    EXPECT_EQ(settings.configUrl, "http://127.0.0.1:1/?a=b");
    EXPECT_EQ(settings.stateHashKey, Settings::defaults().stateHashKey);

    Files::write("bad", "configURL = x\n");
    EXPECT_FALSE(settings.load(_sandbox.folder() + "bad"));
    EXPECT_FALSE(settings.load(_sandbox.folder() + "missing"));
}
