import type { Rng } from '../rng';

/** Mixes two "#rrggbb" colours: 0 is the first, 1 the second. */
export function mix(from: string, to: string, amount: number): string {
  const channels = [1, 3, 5].map((at) => {
    const [a, b] = [from, to].map((hex) => Number.parseInt(hex.slice(at, at + 2), 16)) as [number, number];
    return Math.round(a + (b - a) * amount)
      .toString(16)
      .padStart(2, '0');
  });
  return `#${channels.join('')}`;
}

/** A material in the light of the studio: lamp above on the left, so edges there shine. */
export interface Tone {
  shine: string;
  light: string;
  base: string;
  dark: string;
  deep: string;
  /** Print and fine lines that can be read on it. */
  print: string;
}

export function toneOf(hex: string): Tone {
  const brightness = [1, 3, 5].reduce((sum, at) => sum + Number.parseInt(hex.slice(at, at + 2), 16), 0) / 765;
  const isDark = brightness < 0.45;
  // White on a white page lives from its shades.
  if (brightness > 0.92) {
    return { shine: '#fbfcfd', light: '#f1f3f6', base: '#e3e7ec', dark: '#c2c8d1', deep: '#959daa', print: '#4a505c' };
  }
  return {
    shine: mix(hex, '#ffffff', isDark ? 0.45 : 0.85),
    light: mix(hex, '#ffffff', isDark ? 0.2 : 0.45),
    base: hex,
    dark: mix(hex, '#10131c', 0.28),
    deep: mix(hex, '#10131c', 0.55),
    print: isDark ? '#c9ced8' : '#4a505c',
  };
}

/** What an outline may vary by. */
export interface Look {
  tone: Tone;
  producer: string;
  /** One for all colours of a model, which then differ in nothing else. */
  rng: Rng;
  /** The number in an attribute's text, or the usual one. */
  size(attribute: string, usual: number): number;
  text(attribute: string): string;
}

/** Of the pictures on displays: sky, dusk and sea, no mud. */
export const HUES = [10, 165, 190, 205, 220, 235, 260, 285, 320, 340];

type Stop = [offset: number, colour: string, opacity?: number];

/** One SVG document: collects the gradients and filters that its shapes refer to. */
export class Sheet {
  private readonly defs: string[] = [];

  private define(element: (id: string) => string): string {
    const id = `d${this.defs.length}`;
    this.defs.push(element(id));
    return `url(#${id})`;
  }

  /** Along an angle: 0 from left to right, 90 from top to bottom. */
  linear(angle: number, ...stops: Stop[]): string {
    const [x, y] = [Math.cos((angle * Math.PI) / 180), Math.sin((angle * Math.PI) / 180)];
    const ends = [0.5 - x / 2, 0.5 - y / 2, 0.5 + x / 2, 0.5 + y / 2].map((value) => value.toFixed(2));
    return this.define(
      (id) =>
        `<linearGradient id="${id}" x1="${ends[0]}" y1="${ends[1]}" x2="${ends[2]}" y2="${ends[3]}">${stopsOf(stops)}</linearGradient>`,
    );
  }

  radial(x: number, y: number, r: number, ...stops: Stop[]): string {
    return this.define(
      (id) => `<radialGradient id="${id}" cx="${x}" cy="${y}" r="${r}">${stopsOf(stops)}</radialGradient>`,
    );
  }

  blur(amount: number): string {
    return this.define(
      (id) =>
        `<filter id="${id}" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="${amount}"/></filter>`,
    );
  }

  clip(shape: string): string {
    return this.define((id) => `<clipPath id="${id}">${shape}</clipPath>`);
  }

  /** Soft light across a body that bends away at both sides, like a can. */
  round({ shine, light, base, dark, deep }: Tone): string {
    return this.linear(0, [0, dark], [0.12, light], [0.26, shine], [0.45, base], [0.8, dark], [0.95, deep], [1, dark]);
  }

  /** A flat front that catches more light above. */
  flat({ light, base, dark }: Tone): string {
    return this.linear(75, [0, light], [0.45, base], [1, dark]);
  }

  /** The ground under a product. */
  shadow(x: number, y: number, width: number, depth = 9): string {
    return (
      `<ellipse cx="${x}" cy="${y}" rx="${width / 2}" ry="${depth}" fill="#0b1020" opacity=".28" filter="${this.blur(7)}"/>` +
      `<ellipse cx="${x}" cy="${y - 1}" rx="${width * 0.46}" ry="${depth * 0.35}" fill="#0b1020" opacity=".4" filter="${this.blur(2)}"/>`
    );
  }

  /** Dark glass with the window of the studio in it. */
  glass(x: number, y: number, width: number, height: number, r: number, hex = '#14171d'): string {
    const inside = this.clip(box(x, y, width, height, r, '#000'));
    const glare = this.linear(0, [0, '#ffffff', 0.2], [1, '#ffffff', 0.03]);
    const [a, b, c, d] = [x + width * 0.08, x + width * 0.42, x + width * 0.26, x - width * 0.08];
    return (
      box(
        x,
        y,
        width,
        height,
        r,
        this.linear(60, [0, mix(hex, '#ffffff', 0.16)], [0.5, hex], [1, mix(hex, '#000000', 0.4)]),
      ) + `<path d="M${a} ${y}H${b}L${c} ${y + height}H${d}Z" fill="${glare}" clip-path="${inside}"/>`
    );
  }

  /** A lit display. The hue also chooses what it shows: hills, ribbons of light or a planet. */
  picture(x: number, y: number, width: number, height: number, r: number, hue: number): string {
    const colour = (shift: number, light: number) => `hsl(${(hue + shift + 360) % 360} 78% ${light}%)`;
    const at = (u: number, v: number) => `${(x + width * u).toFixed(1)} ${(y + height * v).toFixed(1)}`;
    const short = Math.min(width, height);
    const scenes = [
      () =>
        disc(x + width * 0.7, y + height * 0.34, short * 0.16, colour(60, 88), 'opacity=".9"') +
        `<path d="M${at(0, 0.62)}C${at(0.2, 0.35)} ${at(0.35, 0.42)} ${at(0.55, 0.66)}S${at(0.85, 0.5)} ${at(1, 0.6)}V${y + height}H${x}Z" fill="${colour(-20, 38)}" opacity=".75"/>` +
        `<path d="M${at(0, 0.82)}C${at(0.25, 0.6)} ${at(0.5, 0.95)} ${at(0.72, 0.72)}S${at(0.95, 0.8)} ${at(1, 0.72)}V${y + height}H${x}Z" fill="${colour(-45, 22)}" opacity=".85"/>`,
      () =>
        [0, 1, 2, 3, 4]
          .map((index) => {
            const v = 0.2 + index * 0.16;
            const ribbon = `M${at(-0.1, v + 0.3)}C${at(0.25, v - 0.35)} ${at(0.55, v + 0.55)} ${at(1.1, v - 0.2)}`;
            return line(ribbon, colour(index * 26 - 30, 48 + index * 8), short * 0.13, 'opacity=".62"');
          })
          .join(''),
      () =>
        [7, 23, 41, 58, 72, 86, 93]
          .map((u, index) =>
            disc(x + (width * u) / 100, y + height * ((index * 0.37) % 0.9), short * 0.007 + 0.4, '#fff'),
          )
          .join('') +
        disc(
          x + width * 0.62,
          y + height * 0.72,
          short * 0.5,
          this.linear(50, [0, colour(50, 80)], [0.5, colour(10, 52)], [1, colour(-40, 14)]),
        ) +
        `<ellipse cx="${x + width * 0.62}" cy="${y + height * 0.72}" rx="${short * 0.82}" ry="${short * 0.13}" fill="none" stroke="${colour(70, 84)}" stroke-width="${short * 0.022}" transform="rotate(-16 ${at(0.62, 0.72)})" opacity=".85"/>`,
    ];
    const sky = this.linear(70, [0, colour(-30, 26)], [0.5, colour(10, 48)], [1, colour(45, 68)]);
    return `<g clip-path="${this.clip(box(x, y, width, height, r, '#000'))}">
      ${box(x, y, width, height, 0, sky)}${scenes[Math.round(hue / 5) % 3]!()}
      <path d="M${x} ${y}H${x + width * 0.55}L${x + width * 0.2} ${y + height}H${x}Z" fill="#fff" opacity=".07"/>
    </g>`;
  }

  /** The document around a drawing. `size` is what the picture takes when nobody sizes it. */
  svg(content: string, [width, height]: [number, number], viewBox = `0 0 ${width} ${height}`): string {
    return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${viewBox}"><defs>${this.defs.join('')}</defs>${content}</svg>`;
  }
}

function stopsOf(stops: Stop[]): string {
  return stops
    .map(
      ([offset, colour, opacity]) =>
        `<stop offset="${offset}" stop-color="${colour}"${opacity === undefined ? '' : ` stop-opacity="${opacity}"`}/>`,
    )
    .join('');
}

export function box(x: number, y: number, width: number, height: number, r: number, fill: string, more = ''): string {
  return `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${r}" fill="${fill}" ${more}/>`;
}

export function disc(x: number, y: number, r: number, fill: string, more = ''): string {
  return `<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}" ${more}/>`;
}

export function line(d: string, colour: string, width = 1, more = ''): string {
  return `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`;
}

export function print(text: string, x: number, y: number, size: number, colour: string, more = ''): string {
  return `<text x="${x}" y="${y}" font-family="Inter,Helvetica,Arial,sans-serif" font-size="${size}" font-weight="600" letter-spacing="${size * 0.06}" text-anchor="middle" fill="${colour}" ${more}>${text}</text>`;
}
