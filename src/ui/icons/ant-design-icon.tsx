import { createAppIcon } from './create-vector-icon';
import glyphs from './public-glyphs.json';

export const AntDesignIcon = createAppIcon(glyphs.antDesign, { displayName: 'AntDesignIcon' });
