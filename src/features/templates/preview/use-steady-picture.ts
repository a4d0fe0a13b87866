import { useEffect, useState } from 'react';
import type { Size } from '@/core/helpers/fit-into';
import { fetchPictureSize } from '../data/fetch-picture-size';
import { buildPictureKey } from './picture-key';

interface Picture {
  imageUrl?: string;
  thumbnailUrl?: string;
  contentKey?: string;
}

interface SteadyPicture extends Picture {
  imageSize?: Size;
}

const keyOf = ({ imageUrl, contentKey }: Picture) => buildPictureKey(imageUrl, contentKey);

/** The picture to draw: still the last one until the next has loaded, so that nothing blinks when content arrives. */
export function useSteadyPicture({ imageUrl, thumbnailUrl, contentKey }: Picture): SteadyPicture {
  const [steady, setSteady] = useState<SteadyPicture>({ imageUrl, thumbnailUrl, contentKey });
  const nextKey = buildPictureKey(imageUrl, contentKey);
  const isWaiting = keyOf(steady) !== nextKey;
  const hasBoth = !!imageUrl && !!steady.imageUrl;

  useEffect(() => {
    if (!isWaiting) return;
    let isCurrent = true;
    const show = (imageSize?: Size) => {
      if (isCurrent) setSteady({ imageUrl, thumbnailUrl, contentKey, imageSize });
    };
    if (hasBoth) fetchPictureSize(imageUrl, nextKey).then(show, () => show());
    else show();
    return () => {
      isCurrent = false;
    };
  }, [isWaiting, hasBoth, imageUrl, thumbnailUrl, contentKey, nextKey]);
  return steady;
}
