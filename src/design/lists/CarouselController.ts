export type CarouselCommand = 'first' | 'next' | 'previous' | 'play' | 'stop'

/** Lets a screen control its carousel. Commands do nothing while no carousel is connected. */
export class CarouselController {
  /** Switches the automatic advance on or off. `undefined` keeps the carousel's own setting. */
  autoPlayOverride: boolean | undefined
  private carousel: ((command: CarouselCommand) => Promise<void>) | undefined

  /** Resolves when the page has arrived. */
  nextPage() {
    return this.send('next')
  }

  previousPage() {
    return this.send('previous')
  }

  firstPage() {
    return this.send('first')
  }

  startAutoPlay() {
    this.autoPlayOverride = true
    void this.send('play')
  }

  stopAutoPlay() {
    this.autoPlayOverride = false
    void this.send('stop')
  }

  /** Connects a carousel. Returns a function that disconnects it. */
  lead(carousel: (command: CarouselCommand) => Promise<void>) {
    this.carousel = carousel
    return () => {
      if (this.carousel === carousel) this.carousel = undefined
    }
  }

  private async send(command: CarouselCommand) {
    await this.carousel?.(command)
  }
}
