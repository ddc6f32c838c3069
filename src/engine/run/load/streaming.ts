// From which size on a level is built in parts, and how much of it before play begins.

/** Blocks of the largest level that is built at once. Of a larger one only what lies round the start is. */
export const largestWhole = 5000;

/** Cells round the start. */
export const startRadius = 28;
