import { createVectorIcon } from './create-vector-icon';
import glyphs from './public-glyphs.json';

export const AntDesignIcon = createVectorIcon(glyphs.antDesign, { displayName: 'AntDesignIcon' });
