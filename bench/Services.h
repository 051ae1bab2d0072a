#pragma once

namespace Bench {

// The game's services need a game around them: tables, settings, a phone. Set up once for all benchmarks.
void SetUpServices();

}
