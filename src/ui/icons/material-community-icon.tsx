import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { createVectorIcon } from './create-vector-icon';

export const MaterialCommunityIcon = createVectorIcon(MaterialCommunityIcons, {
  displayName: 'MaterialCommunityIcon',
});
