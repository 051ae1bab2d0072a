#pragma once

#include <memory>
#include <vector>

namespace Lumara {

class QelElementDevelopData;
struct QelElementDevelopItemData;

// Chooses the kinds of goods that lie on the board of a level, by chance, from the families that the player has.
class GoodsDraw
{
public:
    using Families = std::vector<std::unique_ptr<QelElementDevelopData>>;
    using Items = std::vector<const QelElementDevelopItemData*>;

    // So many kinds; they stay until the next call. The strongest family is always among them; when there are fewer
    // families than kinds, they come with copies. `isMain` levels keep to the strongest few, challenges take any.
    const Items& Of(const Families& families, int count, bool isMain);

    GoodsDraw();
    ~GoodsDraw();

private:
    using Candidates = std::vector<QelElementDevelopData*>;

    static void FindCandidates(Candidates& value, const Families& families, int total, bool isMain);
    void Draw(Candidates& waiting, int count);
    void AddCopy(const QelElementDevelopItemData& item);
    void LogDraw(const Families& families, int count) const;

    Items mGoods;
    std::vector<std::unique_ptr<QelElementDevelopItemData>> mCopies; // of the last draw
};

}
