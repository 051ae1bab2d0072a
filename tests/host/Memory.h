#pragma once

// What the program holds in main memory, its code left out.
double Megabytes();
