import { random, rngFor } from '../rng';
import { CITIES, STREETS } from '../seed/places';
import { label } from './product';
import { box, line } from './studio';

/** Latitude, longitude. */
type Point = [number, number];

const TILE = 256;

const BORDER: Point[] = [
  [53.93, 14.22],
  [54.02, 14.75],
  [54.19, 15.58],
  [54.43, 16.4],
  [54.59, 16.86],
  [54.75, 17.55],
  [54.83, 18.33],
  [54.61, 18.8],
  [54.52, 18.55],
  [54.36, 18.85],
  [54.44, 19.65],
  [54.33, 20.6],
  [54.36, 22],
  [54.35, 22.79],
  [53.95, 23.52],
  [53.47, 23.58],
  [52.94, 23.92],
  [52.6, 23.75],
  [52.28, 23.18],
  [52.08, 23.63],
  [51.6, 23.56],
  [50.84, 24.14],
  [50.42, 24],
  [49.68, 22.67],
  [49.08, 22.88],
  [49.02, 22.56],
  [49.41, 21.6],
  [49.33, 20.43],
  [49.18, 20.1],
  [49.44, 19.47],
  [49.51, 18.95],
  [49.92, 18.57],
  [50.02, 18],
  [50.32, 17.6],
  [50.12, 16.7],
  [50.42, 16.2],
  [50.66, 16.1],
  [50.78, 15.5],
  [50.87, 14.82],
  [51.47, 14.72],
  [52.07, 14.72],
  [52.58, 14.6],
  [52.85, 14.13],
  [53.93, 14.22],
];

/** The far shores only have to look like a sea. */
const BALTIC: Point[] = [
  ...BORDER.slice(0, 11),
  [55.3, 21],
  [57, 21.4],
  [58.5, 17],
  [56, 15.8],
  [55.4, 13],
  [54.4, 11],
  [54.3, 13.4],
];

const RIVERS: Point[][] = [
  [
    [49.62, 18.96],
    [50.03, 19.2],
    [50.045, 19.94],
    [50.3, 21],
    [50.68, 21.75],
    [51.42, 21.96],
    [52, 21.2],
    [52.235, 21.035],
    [52.42, 20.6],
    [52.55, 19.69],
    [52.65, 19.07],
    [53.005, 18.6],
    [53.15, 18.15],
    [53.48, 18.75],
    [54.1, 18.8],
    [54.36, 18.95],
  ],
  [
    [49.92, 18.33],
    [50.67, 17.92],
    [51.115, 17.03],
    [51.67, 16.08],
    [52.05, 15.1],
    [52.35, 14.55],
    [53, 14.2],
    [53.425, 14.58],
    [53.9, 14.3],
  ],
];

const ROADS = [
  'Białystok Warszawa Łódź Poznań',
  'Wrocław Katowice Kraków Rzeszów',
  'Gdynia Gdańsk Toruń Łódź Katowice',
  'Gdańsk Olsztyn Warszawa Kielce Kraków',
  'Szczecin Poznań Wrocław',
  'Szczecin Bydgoszcz Toruń Warszawa Lublin Rzeszów',
  'Bydgoszcz Poznań',
  'Łódź Wrocław',
];

/** One tile of the shop's map, 256 by 256: the country from afar, made-up streets from near. */
export function drawTile(zoom: number, x: number, y: number): string {
  const world = TILE * 2 ** zoom;
  const project = ([latitude, longitude]: Point): Point => {
    const sine = Math.sin((latitude * Math.PI) / 180);
    const v = 0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI);
    return [((longitude + 180) / 360) * world - x * TILE, v * world - y * TILE];
  };
  const path = (points: Point[]) => `M${points.map((point) => project(point).map(Math.round).join(' ')).join('L')}`;
  const places = new Map(CITIES.map(([name, , , latitude, longitude]) => [name, [latitude, longitude] as Point]));
  const roads = ROADS.map((road) => path(road.split(' ').map((name) => places.get(name)!))).join('');
  const isNear = zoom >= 12;

  const cities = [...places].map(([name, place]) => {
    const [cityX, cityY] = project(place);
    if (isNear || zoom < 6) return '';
    const isCapital = name === 'Warszawa';
    return (
      `<circle cx="${cityX}" cy="${cityY}" r="${isCapital ? 4.5 : 3}" fill="#fff" stroke="#3b414b" stroke-width="2"/>` +
      label(name, cityX, cityY - 8, isCapital ? 15 : 12, '#2a2f37', 700, 'middle').replace(
        '<text',
        '<text paint-order="stroke" stroke="#fff" stroke-width="3"',
      )
    );
  });
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" width="${TILE}" height="${TILE}" viewBox="0 0 ${TILE} ${TILE}">` +
    (isNear
      ? box(0, 0, TILE, TILE, 0, '#ecebe6') + streets(zoom, x, y)
      : box(0, 0, TILE, TILE, 0, '#e3e4de') +
        `<path d="${path(BALTIC)}Z" fill="#b9d9ea"/>` +
        `<path d="${path(BORDER)}Z" fill="#f3f2ec" stroke="#a9a4b8" stroke-width="1.6"/>`) +
    RIVERS.map((river) => line(path(river), '#9ccbe3', Math.max(2, (zoom - 6) * 1.5))).join('') +
    (isNear ? '' : line(roads, '#e0a646', zoom > 8 ? 6 : 3.2) + line(roads, '#ffd98a', zoom > 8 ? 4 : 1.8)) +
    cities.join('') +
    '</svg>'
  );
}

/** Streets run on through all tiles and zooms, since they stand on one grid of the whole world. */
function streets(zoom: number, x: number, y: number): string {
  const pitch = 92 * 2 ** (zoom - 15);
  const chanceOf = (kind: string, ...at: number[]) => random(rngFor(kind, ...at));
  const shift = (kind: string, index: number) => (index + (chanceOf(kind, index) - 0.5) * 0.5) * pitch;
  const range = (tile: number) => {
    const first = Math.floor((tile * TILE) / pitch) - 1;
    return Array.from({ length: Math.ceil(TILE / pitch) + 3 }, (_, index) => first + index);
  };
  const [columns, rows] = [range(x), range(y)];
  const left = (index: number) => shift('column', index) - x * TILE;
  const top = (index: number) => shift('row', index) - y * TILE;

  const blocks = columns.flatMap((column) =>
    rows.map((row) => {
      const kind = chanceOf('block', column, row);
      const fill = kind < 0.1 ? '#c9e3b8' : kind < 0.14 ? '#b5d8ea' : kind < 0.5 ? '#f4f1ea' : '#e9e6df';
      return box(left(column), top(row), left(column + 1) - left(column), top(row + 1) - top(row), 0, fill);
    }),
  );
  const isMain = (index: number) => index % 5 === 0;
  const width = (index: number) => Math.max((isMain(index) ? 13 : 7) * 2 ** ((zoom - 15) * 0.7), 1);
  const draw = (colour: (index: number) => string, more: number) =>
    columns.map((index) => line(`M${left(index)} -9V${TILE + 9}`, colour(index), width(index) + more)).join('') +
    rows.map((index) => line(`M-9 ${top(index)}H${TILE + 9}`, colour(index), width(index) + more)).join('');
  const names =
    zoom < 15
      ? []
      : rows.map((index) =>
          label(
            `ul. ${STREETS[Math.abs(index) % STREETS.length]}`,
            128,
            top(index) + 3.5,
            10,
            '#6a6459',
            500,
            'middle',
          ),
        );
  return (
    blocks.join('') +
    draw(() => '#d3cec2', 2) +
    draw((index) => (isMain(index) ? '#ffe3a0' : '#ffffff'), 0) +
    names.join('')
  );
}
