namespace Gloamcraft.Battle.Tests;

public partial class DeterminismTests
{
    private const CreepOwner knownWinner = CreepOwner.LeftPlayer;
    private const int knownTicks = 1558;

    /// <summary>The hash of the state at every twentieth tick.</summary>
    private const string knownStates = """
        65970d91 b768b5d1 20c402d1 925219bf 50cd7b7f a7afb556 5c619152 e2490d5d 4327382e 7f5e0634
        ae07fcc6 701f1b6e 826ace76 905dce76 35761650 4c10da38 bf6706eb e48f4035 a98d233d 01d236a5
        b824a298 69559ef0 2a48c148 807f8120 5d921ef8 7a4b8007 2e791c87 11917527 2404e3d8 eaa8cfeb
        7addeceb 2aa0d23e 2c729ed7 24d0010d 2a2c06c7 57eda53e 4c0474ae 0d32155f 4474f2c3 adf76a34
        14b58fb4 17b9153b e06897ef b606ccdb d4c0db74 14ab2400 f8470171 4bd30006 e2ae8e09 8fcd96e4
        c6cb2764 d506fe59 7474cb86 beb809b3 6a2026a4 532c460a 791596ea 6fa28bbd 6c355de9 77ec37be
        e0b3c6ac d68a5368 58da4fb9 237e2b86 53fb4fc9 48552c1a 32f457a4 3ad130ae ca63ef18 7ae9e704
        2595b218 b23c6c8b 10baf944 f11ecd06 0fb1cc54 219ec5cf c4f83149
        """;
}
