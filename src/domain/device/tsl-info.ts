/**
 * A device's properties by the snake_case ids of the device protocol. Numbers are already scaled to their unit,
 * e.g. °C. Properties that the device didn't report are missing.
 */
export type TslInfo = Record<string, unknown>;
