import { useRef, useState } from 'react';
import type { GestureResponderEvent, LayoutChangeEvent, LayoutRectangle } from 'react-native';
import type { Size } from '@/core/helpers/fit-into';
import { Logger } from '@/core/log/logger';
import type { PictureMeasurement, PressedPicture } from '@/ui/pictures/picture-button';

interface ImageInfo {
  uri?: string;
  cacheKey?: string;
  resolution?: Size;
}

interface ImagePreviewOptions {
  title?: string;
  getImageInfo: () => ImageInfo | Promise<ImageInfo>;
  /** Can replace the start of the animation, which is the position of the pressed picture by default. */
  onPreviewMeasurement?: (measurement: PictureMeasurement) => PictureMeasurement;
}

export interface PreviewImage extends PressedPicture {
  cacheKey?: string;
}

const log = Logger.extend('ImagePreview');

/** State of `ImagePreviewModal`: the picture to show, and its position on the page. */
export function useImagePreview({ title = '', getImageInfo, onPreviewMeasurement }: ImagePreviewOptions) {
  const [previewImage, setPreviewImage] = useState<PreviewImage | null>(null);
  const [previewModalVisible, setPreviewModalVisible] = useState(false);
  const layout = useRef<LayoutRectangle>(undefined);
  const pressed = useRef<PictureMeasurement>(undefined);

  async function onPreviewImage(): Promise<void> {
    try {
      const { uri, cacheKey, resolution } = await getImageInfo();
      if (!uri) return log.error('preview image uri is empty');
      const measurement = pressed.current && (onPreviewMeasurement?.(pressed.current) ?? pressed.current);
      setPreviewImage({ title, imageUrl: uri, cacheKey, measurement, resolution });
      setPreviewModalVisible(true);
    } catch (error) {
      log.error('preview image error', error);
    }
  }

  return {
    previewImage,
    previewModalVisible,
    setPreviewModalVisible,
    onPreviewImage,
    onPreviewLayout: ({ nativeEvent }: LayoutChangeEvent) => {
      layout.current = nativeEvent.layout;
    },
    onPreviewPressIn: ({ nativeEvent }: GestureResponderEvent) => {
      const { pageX, pageY, locationX, locationY } = nativeEvent;
      pressed.current = layout.current && {
        ...layout.current,
        pageX: pageX - locationX,
        pageY: pageY - locationY,
      };
    },
    onPreviewModalClose: () => setPreviewImage(null),
  };
}
