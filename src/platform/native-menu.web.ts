export const NativeMenu = undefined;
