import { createAppIcon } from './create-vector-icon';
import { myIconGlyphs } from './my-icon-glyphs';

export const MyIcon = createAppIcon(myIconGlyphs, { displayName: 'MyIcon' });
