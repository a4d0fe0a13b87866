/** On a phone all screens are there from the start, and each is loaded when it's first opened. */
export function preloadScreens(): void {}
