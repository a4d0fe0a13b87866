import { fireEvent, render, screen } from '@testing-library/react-native';
import { usePPIStore } from '@/core/stores/ppi-store';
import { calculatePPI } from './calculate-ppi';
import { COMMON_DEVICES } from './common-devices';
import { getPPIRating } from './get-ppi-rating';
import { PPICalculatorPage } from './ppi-calculator-page';

jest.mock('expo-router', () => ({ useRouter: jest.fn() }));

test.each([
  [1920, 1080, 6.1, 361],
  [0, 1080, 6.1, 0],
  [Number.NaN, 1080, 6.1, 0],
  [1920, 1080, 0, 0],
  [1920, 1080, -6.1, 0],
])('%d x %d pixels on %d inches are %d per inch', (width, height, diagonal, ppi) => {
  expect(calculatePPI(width, height, diagonal)).toBe(ppi);
});

test('the rating changes at 100, 200, 326 and 450 PPI', () => {
  const ratings = [0, 99, 100, 199, 200, 325, 326, 449, 450].map((ppi) => getPPIRating(ppi).textKey);
  expect(ratings.map((key) => key.replace('app.ppiCalculator.rating.', ''))).toEqual([
    'waiting',
    'low',
    'normal',
    'normal',
    'clear',
    'clear',
    'hd',
    'hd',
    'extreme',
  ]);
  const densities = COMMON_DEVICES.map(({ width, height, diagonal }) =>
    calculatePPI(width, height, diagonal),
  );
  expect(densities).toEqual([121, 200, 88, 150]);
});

test('saves a display as typed, and fills in whole pixels when it is selected again', async () => {
  jest.useFakeTimers({ now: 1 });
  await render(<PPICalculatorPage />);
  const field = (label: string) => screen.getByLabelText(label);
  const type = (label: string, text: string) => fireEvent.changeText(field(label), text);
  const press = (name: RegExp | string) => fireEvent.press(screen.getByRole('button', { name }));
  await type('Name this config (optional)', 'Tablet');
  expect(screen.queryByRole('button', { name: 'Reset' })).toBeNull();
  await type('Width (px)', '1920.5');
  await type('Height (px)', '1080px');
  expect(screen.getByRole('button', { name: 'Save' })).toBeDisabled();
  await type('Screen Size (inches)', '6,1');
  await press('Save');
  jest.advanceTimersByTime(1);
  await press('Save');
  expect(usePPIStore.getState().savedItems).toEqual([
    expect.objectContaining({ name: 'Custom Device 2', ppi: 361 }),
    {
      id: 1,
      name: 'Tablet',
      ppi: 361,
      width: '1920.5',
      height: '1080px',
      size: '6.1',
      desc: '1920.5x1080px @ 6.1"',
    },
  ]);

  await press('Reset');
  screen.getByText('--');
  await press(/^Tablet/);
  expect(field('Width (px)')).toHaveDisplayValue('1920');
  await press('Delete Tablet');
  screen.getByText('My Records (1)');
});
