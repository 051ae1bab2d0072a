/*
 * Puts the held good back and forgets it, and passes a shelf on to the level only if its shelves
 * drop.
 */
#include "game/Modules/UI/Game/Service/LevelBoard.h"

#include "game/Modules/UI/Game/Base/QelGoods.h"
#include "game/Modules/UI/Game/Base/QelLevels.h"

namespace Lumara {

void LevelBoard::ClearCurrent()
{
    if (current)
        current->PutBack();
    current = nullptr;
}

void LevelBoard::OnShelvesDrop(QelBaseShelve* shelf)
{
    if (mLevels && mLevels->IsDropLevel())
        mLevels->ProcessShelvesDrop(shelf);
}

}
