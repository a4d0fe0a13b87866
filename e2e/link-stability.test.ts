import assert from 'node:assert/strict';
import { test } from 'node:test';
import { type App, appears, button, doublePress, readDownload, withApp } from './app.ts';
import { getNearbyDevice, nearbyRow } from './radio.ts';

const display = getNearbyDevice('wifi');
const toolPage = { path: '/ble-test', haste: 20 };

/** Connects to the device and opens the test page. */
async function prepareTest({ page }: App, loopCount: number): Promise<void> {
  await button(page, 'Go to Connect Device').click();
  await nearbyRow(page, display.bleName).click();
  await page.getByText('dBm').waitFor();
  await button(page, /^Link Stability/).click();
  await page.getByLabel('Interval (ms)').fill('10');
  await page.getByLabel('Loop Count').fill('0');
  await page.getByText('Please enter a positive integer').waitFor();
  await page.getByLabel('Loop Count').fill(String(loopCount));
}

test('counts lost replies as failures, and exports all results as a CSV file', () =>
  withApp(toolPage, async (app) => {
    const { page, radio } = app;
    await prepareTest(app, 9);
    await radio.setFaults(display, { reply: { loseEvery: 4 } });
    await button(page, 'Start Test').click();
    await button(page, 'Stop Test').waitFor();
    assert.equal(await page.getByLabel('Loop Count').isEditable(), false);
    await page.getByText('Progress: 9/9').waitFor();
    await button(page, 'Start Test').waitFor();

    const [download] = await Promise.all([
      page.waitForEvent('download'),
      appears(page, 'Export successful'),
      button(page, 'Export').click(),
    ]);
    assert.match(download.suggestedFilename(), /^Reception_\d{8}-\d{6}\.csv$/);
    const [header = '', ...rows] = (await readDownload(download)).trimEnd().split('\r\n');
    assert.match(header, /^\uFEFF"No\.","Time","Status"/);
    const failed = rows.filter((row) => row.includes('"Failed"'));
    assert.equal(rows.length, 9);
    assert(
      failed.length >= 2 && failed.every((row) => row.includes('did not answer in time')),
      rows.join('\n'),
    );
    await page.getByText(`Failed: ${failed.length}`).waitFor();
    await page.getByText(`${(((9 - failed.length) / 9) * 100).toFixed(1)}%`, { exact: true }).waitFor();

    await button(page, 'Clear').click();
    await page.getByText('Progress: 0/9').waitFor();
    assert(await button(page, 'Export').isDisabled());
  }));

test('the test ends when the user stops it, when the device disconnects, and when Bluetooth is switched off', () =>
  withApp(toolPage, async (app) => {
    const { page, radio } = app;
    const start = async () => {
      await button(page, 'Start Test').click();
      await page.getByText(/^#2 Success/).waitFor();
    };
    await prepareTest(app, 5000);
    await start();
    await doublePress(button(page, 'Stop Test'));
    await page.getByText(/^Test stopped - Completed \d+\/5000$/).waitFor();
    await start();
    await radio.dropConnection(display);
    await page.getByText(/^Test stopped due to disconnection/).waitFor();
    assert(await button(page, 'Start Test').isDisabled());

    await page.goBack();
    await prepareTest(app, 5000);
    await start();
    await radio.switchBluetooth('off');
    await page.getByText(/^Test stopped due to disconnection/).waitFor();
    assert(await button(page, 'Start Test').isDisabled());
  }));
