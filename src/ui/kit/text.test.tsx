import { render, screen } from '@testing-library/react-native';
import { Heading } from './heading';
import { Text } from './text';

const classesOf = (text: string) => screen.getByText(text).props.className.split(' ');

describe('Text', () => {
  it.each([
    ['has the default size and color', {}, ['text-lg', 'text-typography-primary'], []],
    ['ignores the size with "sub"', { sub: true, size: 'xl' }, ['text-xs'], ['text-xl']],
    [
      "replaces the default color with the caller's, and keeps the size",
      { size: 'md', className: 'text-typography-auxiliary' },
      ['text-md', 'text-typography-auxiliary'],
      ['text-typography-primary'],
    ],
  ] as const)('%s', async (_, props, present, absent) => {
    await render(<Text {...props}>words</Text>);
    expect(classesOf('words')).toEqual(expect.arrayContaining([...present]));
    for (const name of absent) expect(classesOf('words')).not.toContain(name);
  });
});

const title = 'Title';

describe('Heading', () => {
  it.each([
    ['h3', 3],
    ['h7', 6],
    ['h9', 4],
    [undefined, 5],
  ])('with size %s is a heading of level %s', async (size, level) => {
    await render(<Heading size={size as 'h3'}>{title}</Heading>);
    expect(screen.getByRole('heading').props['aria-level']).toBe(level);
  });

  it('keeps its size next to a color class, and ignores margins that are not important', async () => {
    await render(
      <Heading size="h3" className="!mb-[32px] my-2 text-primary-600">
        {title}
      </Heading>,
    );
    expect(classesOf(title)).toEqual(
      expect.arrayContaining(['text-h3', 'text-primary-600', 'my-0', '!mb-[32px]']),
    );
    expect(classesOf(title)).not.toContain('my-2');
  });
});
