import AntDesign from '@expo/vector-icons/AntDesign';
import { createVectorIcon } from './create-vector-icon';

export const AntDesignIcon = createVectorIcon(AntDesign, { displayName: 'AntDesignIcon' });
