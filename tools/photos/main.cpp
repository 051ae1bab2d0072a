/*
 * Chooses from the number and endings of the file names whether to paint a draft, a sheet of
 * scenes, a pair of sounds or the full set of pictures and videos. It returns 0 when done, 1 after
 * an exception and 2 for too few names.
 */
#include "tools/photos/Photograph.h"
#include "tools/photos/Sheet.h"

#include <iostream>

int main(int count, char** words)
{
    const std::vector<std::filesystem::path> files(words + 1, words + count);
    // A sheet of four scenes has five names as well, so the second ending tells them apart. The
    // size is tested first, which keeps files[1] within range.
    const bool isBaking = files.size() == 5 && files[1].extension() != ".scene";
    if (files.size() < 2) {
        std::cerr << "photos SCENE DRAFT.jpg\nphotos SCENE… SHEET.jpg\n"
                     "photos SCENE LOOP.ogg FINISH.ogg\n"
                     "photos SCENE BIG.jpg SMALL.jpg LOOP.mp4 FINISH.mp4\n";
        return 2;
    }
    try {
        if (isBaking) {
            Photograph photograph(files[0]);
            photograph.PaintPictures(files[1], files[2]);
            photograph.PaintVideos(files[3], files[4]);
        } else if (files.back().extension() == ".ogg" && files.size() == 3) {
            const Photograph photograph(files[0]);
            photograph.PlayDraft(files[1], false);
            photograph.PlayDraft(files[2], true);
        } else if (files.size() == 2) {
            Photograph(files[0]).PaintDraft(files[1]);
        } else {
            // The last name is the sheet to write, and all before it are scenes.
            PaintSheet({files.begin(), files.end() - 1}, files.back());
        }
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n";
        return 1;
    }
    return 0;
}
