import createIconSet from '@expo/vector-icons/createIconSet';
import { createVectorIcon } from './create-vector-icon';
import { myIconGlyphs } from './my-icon-glyphs';

const iconSet = createIconSet(myIconGlyphs, 'MyIcon', require('../../../assets/fonts/my-icon.ttf'));

export const MyIcon = createVectorIcon(iconSet, { displayName: 'MyIcon' });
