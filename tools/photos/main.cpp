#include "tools/photos/Photograph.h"

#include <iostream>

int main(int count, char** words)
{
    if (count != 3 && count != 6) {
        std::cerr << "photos SCENE DRAFT.jpg\nphotos SCENE BIG.jpg SMALL.jpg LOOP.mp4 FINISH.mp4\n";
        return 2;
    }
    try {
        Photograph photograph(words[1]);
        if (count == 3) {
            photograph.PaintDraft(words[2]);
        } else {
            photograph.PaintPictures(words[2], words[3]);
            photograph.PaintVideos(words[4], words[5]);
        }
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n";
        return 1;
    }
    return 0;
}
