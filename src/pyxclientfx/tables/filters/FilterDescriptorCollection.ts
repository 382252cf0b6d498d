import type { Filter } from './Filter';

/** A list of filters. */
export class FilterDescriptorCollectionBase<Member extends Filter = Filter> extends Array<Member> {
  get Count(): number {
    return this.length;
  }

  get IsActive(): boolean {
    return this.some((member) => member.IsActive);
  }

  Add(member: Member): void {
    this.push(member);
  }

  /** Removes by identity. Returns false if the list doesn't hold the filter. */
  Remove(member: Member): boolean {
    const index = this.indexOf(member);
    if (index >= 0) this.splice(index, 1);
    return index >= 0;
  }

  Clear(): void {
    this.length = 0;
  }
}

export class FilterDescriptorCollection<
  Member extends Filter = Filter,
> extends FilterDescriptorCollectionBase<Member> {}
