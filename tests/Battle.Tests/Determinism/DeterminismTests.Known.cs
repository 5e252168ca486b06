namespace Gloamcraft.Battle.Tests;

public partial class DeterminismTests
{
    private const CreepOwner knownWinner = CreepOwner.LeftPlayer;
    private const int knownTicks = 1495;

    /// <summary>The hash of the state at every twentieth tick.</summary>
    private const string knownStates = """
        65970d91 b768b5d1 20c402d1 925219bf 50cd7b7f a7afb556 5c619152 e2490d5d 4327382e 7f5e0634
        ae07fcc6 701f1b6e 826ace76 905dce76 35761650 4c10da38 bf6706eb e48f4035 a98d233d 01d236a5
        b824a298 69559ef0 2a48c148 807f8120 5d921ef8 7a4b8007 2e791c87 11917527 2404e3d8 eaa8cfeb
        7addeceb 2aa0d23e 2c729ed7 24d0010d 2a2c06c7 57eda53e 4c0474ae 0d32155f 4474f2c3 adf76a34
        14b58fb4 17b9153b e06897ef b606ccdb d4c0db74 5891580f 256aa053 257c3e38 4002f408 705db44d
        cb8a5c0a 3c7bfbc3 576643b1 a4475905 da199b10 9f4d274f eabb067a 4ef6cd6f aacb933e 243da33c
        44652e07 1ba66ef6 0cb8cdfe f2da970c e1853158 44b8fe5d 5a94a9ea f05ad144 6e81dbad 1b3e5fe0
        7c92553c 241d0798 f57b11bb 8de9acfc
        """;
}
