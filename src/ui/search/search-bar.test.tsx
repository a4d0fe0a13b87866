import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { SearchBar } from './search-bar';

jest.mock('expo-router', () => ({ useRouter: () => ({}) }));

function Searchable({ disabled }: { disabled?: boolean }) {
  const [key, setKey] = useState('');
  return (
    <SearchBar
      title="Templates"
      searchKey={key}
      setSearchKey={setKey}
      onAdd={jest.fn()}
      disabled={disabled}
    />
  );
}

test('the search icon opens the search; Clear keeps it open, Cancel clears and closes it', async () => {
  await render(<Searchable />);
  const glyph = screen.getByTestId('search-bar-expand');
  const field = () => screen.getByRole('searchbox', { includeHiddenElements: true });
  expect(screen.getByRole('button', { name: 'Add' })).toBeEnabled();
  expect(screen.queryByRole('button', { name: 'Cancel' })).toBeNull();

  await fireEvent.press(glyph);
  expect(screen.getByRole('button', { name: 'Add' })).toBeDisabled();
  await fireEvent.changeText(field(), 'Lobby');
  await fireEvent.press(screen.getByRole('button', { name: 'Clear' }));
  expect(field()).toHaveProp('value', '');
  expect(glyph).toBeExpanded();

  await fireEvent.changeText(field(), 'Lobby');
  await fireEvent.press(screen.getByRole('button', { name: 'Cancel' }));
  expect(field()).toHaveProp('value', '');
  expect(glyph).toBeCollapsed();
});

test('while disabled, only the add button is shown; afterwards the search is restored', async () => {
  const { rerender } = await render(<Searchable />);
  await fireEvent.press(screen.getByTestId('search-bar-expand'));
  await fireEvent.changeText(screen.getByRole('searchbox'), 'Lobby');
  await rerender(<Searchable disabled />);
  expect(screen.queryByRole('heading')).toBeNull();
  expect(screen.getAllByRole('button')).toHaveLength(1);
  await rerender(<Searchable />);
  expect(screen.getByRole('searchbox')).toHaveProp('value', 'Lobby');
});
