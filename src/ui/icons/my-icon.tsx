import { createVectorIcon } from './create-vector-icon';
import { myIconGlyphs } from './my-icon-glyphs';

export const MyIcon = createVectorIcon(myIconGlyphs, { displayName: 'MyIcon' });
