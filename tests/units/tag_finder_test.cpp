#include "units/tag_finder.h"

#include "platform/stage/object.h"
#include "tests/platform/stage/stage_fixture.h"

namespace {

class TagFinderTest : public StageTest {
protected:
    static Object& Add(const char* tag) {
        Object& object = Stage::Add(tag);
        object.SetTag(tag);
        return object;
    }
    static std::vector<std::string> Found() {
        std::vector<std::string> tags;
        for (const Object* object : TagFinder::GetObjs()) tags.push_back(object->Tag());
        return tags;
    }
};

TEST_F(TagFinderTest, KnowsTheColonyInTheOrderOfTheHunt) {
    using Tags = std::vector<std::string>;
    EXPECT_EQ(Found(), Tags());
    Object& soldier = Add("BlackSoldier");
    Add("Player");
    Object& worker = Add("BlackWorker");
    Stage::Add("scripter").Add<TagFinder>();
    EXPECT_EQ(Found(), Tags());
    RunFrames(2);
    EXPECT_EQ(Found(), (Tags{"BlackWorker", "Player", "BlackSoldier"}));

    Add("DefSoldier");
    worker.SetActive(false);
    worker.BeginLife();  // it died and hatched again, somewhere else
    worker.SetActive(true);
    soldier.Destroy();
    RunFrames(2);
    EXPECT_EQ(Found(), Tags{"Player"});
    RunFrames(8 * 60);
    EXPECT_EQ(Found(), (Tags{"BlackWorker", "Player", "DefSoldier"}));
}

}  // namespace
