import { Center } from '../kit/center';
import { Loading } from './loading';

/** Stands in the middle of a page or a list whose content is on its way. */
export const PageLoading = () => (
  <Center className="flex-1">
    <Loading size="2xl" />
  </Center>
);
