#pragma once

enum class Printed
{
    OfFailures, // all that a test printed and the game logged
    Always      // what a test prints, at once; the log only where it fails
};

// Runs all chosen tests, each in a process of its own. That is a copy of this one, as starting the program anew takes
// longer than most tests do. What a test leaves behind, or breaks, is gone with its copy. Answers what main should.
int RunEachApart(Printed printed);
