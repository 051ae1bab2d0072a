#pragma once

#include "game/Modules/UI/Ranking/Data/RankingTypes.h"

#include <string>
#include <vector>

namespace Lumara {

// A list of the ranking as its screens show it, the first place first: who gave a series the most, or who gave the most
// in all.
class RankingBoard
{
public:
    struct Row
    {
        std::string name;
        int head = 0, level = 0, score = 0;
        bool isMe = false;
    };

    RankingBoard() = default;
    RankingBoard(RankingTypeE type, int seriesId);

    const std::vector<Row>& Rows() const { return mRows; }
    int MyPlace() const { return mMyPlace; } // from 0; -1 for none among these
    int MyScore() const { return mMyScore; }

private:
    std::vector<Row> mRows;
    int mMyPlace = -1, mMyScore = 0;
};

}
