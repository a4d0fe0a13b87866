import { useState } from 'react';
import { useStore } from 'zustand';
import { FileService } from '@/core/files/file-service';
import { useTranslation } from '@/i18n/use-translation';
import { cacheDirectory } from '@/platform/files';
import { shareFile } from '@/platform/share-file';
import { buildResultsCsv } from './build-results-csv';
import { buildResultsFileName } from './build-results-file-name';
import { summarizeLoops } from './loop-result';
import { TransmissionStabilityTest } from './transmission-stability-test';

export function useBleTransmissionStabilityTest() {
  const { t } = useTranslation();
  const [test] = useState(() => new TransmissionStabilityTest());
  const { config, isTesting, results, logs } = useStore(test.store);

  const exportToCsv = async (name: string): Promise<void> => {
    const fileName = buildResultsFileName(name, new Date());
    const uri = FileService.normalizeFileUri(`${cacheDirectory}exports/${fileName}`);
    await FileService.writeFileAsUtf8(uri, buildResultsCsv(t, results));
    test.log({ type: 'info', message: t('app.bleTest.log.saved', { fileName }) });
    const dialogTitle = t('app.bleTest.exportDialogTitle');
    await shareFile({
      uri,
      mimeType: 'text/csv',
      uniformType: 'public.comma-separated-values-text',
      dialogTitle,
    });
  };

  return {
    config,
    state: {
      isTesting,
      results,
      // `loopCount` may have been reduced after the test.
      currentIndex: Math.min(results.length, config.loopCount),
      stats: summarizeLoops(results),
    },
    logs,
    updateConfig: test.updateConfig,
    startTest: test.startTest,
    stopTest: test.stopTest,
    notifyDisconnect: test.notifyDisconnect,
    clearResults: test.clearResults,
    exportToCsv,
  };
}
