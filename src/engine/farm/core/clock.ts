// The farm's clock: seconds of play since the first frame. Everything that bobs, pulses or sways reads it.

export const frameClock = { time: 0 };
