import { Center } from '../kit/center';
import { Text } from '../kit/text';
import { Loading } from './loading';

export const PageLoading = ({ text }: { text?: string }) => (
  <Center className="flex-1 gap-3">
    <Loading size="2xl" label={text} />
    {text && <Text className="text-typography-secondary">{text}</Text>}
  </Center>
);
