import { MenuView } from '@react-native-menu/menu';

/** Opens Android's popup menu beside the wrapped button. Undefined in the browser. */
export const NativeMenu: typeof MenuView | undefined = MenuView;
