/** Kinds of pictures (see `picturePath`), each with names of devices and the text on their screens. */
export const PLACES: { picture: string; names: [name: string, onScreen: string][] }[] = [
  {
    picture: 'price',
    names: [
      ['Produce, Gala apples', 'Gala apples'],
      ['Produce, vine tomatoes', 'Vine tomatoes'],
      ['Cheese counter, Comté', 'Comté 18 mo'],
      ['Bakery, rye loaf', 'Rye loaf'],
      ['Fish counter, salmon', 'Salmon fillet'],
      ['Wine wall, Riesling', 'Riesling dry'],
    ],
  },
  {
    picture: 'room',
    names: [
      ['Meeting room 3B', '3B'],
      ['Meeting room 2A', '2A'],
      ['Board room', 'BR'],
      ['Quiet room north', 'Q1'],
      ['会议室 深圳', '深圳'],
    ],
  },
  {
    picture: 'menu',
    names: [
      ['Café menu board', 'Lunch'],
      ['Canteen, daily specials', 'Today'],
      ['Breakfast buffet', 'Morning'],
    ],
  },
  {
    picture: 'rack',
    names: [
      ['Rack A–14', 'A–14'],
      ['Rack B–02', 'B–02'],
      ['Rack C–31', 'C–31'],
      ['Pallet lane 7', 'L–07'],
      ['Cold store shelf 5', 'K–05'],
    ],
  },
  {
    picture: 'hours',
    names: [
      ['Main entrance, opening hours', '08 – 20'],
      ['Side entrance', '09 – 18'],
      ['Pharmacy door', '08 – 19'],
    ],
  },
  {
    picture: 'timetable',
    names: [
      ['Gate 12 timetable', 'Gate 12'],
      ['Bus bay 4', 'Bay 4'],
      ['Platform 2, north end', 'Platform 2'],
    ],
  },
  {
    picture: 'welcome',
    names: [
      ['Reception desk', 'Welcome'],
      ['Visitor badge printer', 'Visitors'],
      ['展厅欢迎牌', '欢迎光临'],
    ],
  },
];
